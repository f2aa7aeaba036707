/** @jest-environment ./test/resilience/environment.js */
import { testResilience } from './testResilience';

testResilience({ shard: 2, shardCount: 6 });
