/** @jest-environment ./test/resilience/environment.js */
import { testResilience } from './testResilience';

testResilience({ shard: 1, shardCount: 6 });
