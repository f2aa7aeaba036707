/** @jest-environment ./test/resilience/environment.js */
import { testResilience } from './testResilience';

testResilience({ shard: 3, shardCount: 6 });
