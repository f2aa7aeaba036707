/** @jest-environment ./test/badDay/environment.js */
import { testBadDay } from './testBadDay';

// Changing the second number here alone would divide the work inconsistently.
testBadDay(5, 6);
