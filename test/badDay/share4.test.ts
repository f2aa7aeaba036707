/** @jest-environment ./test/badDay/environment.js */
import { testBadDay } from './testBadDay';

// The first number follows the file's name; the second is common to the shares.
testBadDay(4, 6);
