/** @jest-environment ./test/resilience/environment.js */
import { testResilience } from './testResilience';

testResilience({ shard: 5, shardCount: 6 });
