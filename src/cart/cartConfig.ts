/**
 * A checkout that began in the trolley's sheet and was interrupted, by signing in for instance. Pages that come into
 * focus read it and lead a signed-in shopper on to the trolley.
 */
export const cartConfig = { cartNavigate: false, mergeLoad: false };
