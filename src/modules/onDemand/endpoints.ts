export const ENDPOINTS = { reserve: '/ondemand/reserve' };
