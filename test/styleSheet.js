// In tests, this file replaces every imported style sheet.
