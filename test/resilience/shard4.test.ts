/** @jest-environment ./test/resilience/environment.js */
import { testResilience } from './testResilience';

testResilience({ shard: 4, shardCount: 6 });
