// Phones need no change, because their lists don't wait for animations.
export {};
