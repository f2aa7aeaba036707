const { configure } = require('@testing-library/react');

// A screen may take its time on a busy machine. Only a test that fails waits this long.
configure({ asyncUtilTimeout: 5000 });
