/** @jest-environment ./test/resilience/environment.js */
import { testResilience } from './testResilience';

testResilience(2, 6);
