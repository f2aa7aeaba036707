// What a test gets for an imported style sheet.
