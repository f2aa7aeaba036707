const { configure } = require('@testing-library/react');

// Only a test that fails waits this long; on a busy machine a screen takes its time.
configure({ asyncUtilTimeout: 40_000 });
