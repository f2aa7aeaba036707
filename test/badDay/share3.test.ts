/** @jest-environment ./test/badDay/environment.js */
import { testBadDay } from './testBadDay';

// A separate test file for this share lets Jest run it in parallel.
testBadDay(3, 6);
