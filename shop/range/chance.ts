// Everything random about a product comes from its own code, so that a new product changes no other.

const SEED = 'telvo range 1';

/** A number from 0 up to, not including, 1: always the same for the same code and purpose. */
export const chance = (code: string, purpose: string): number => {
  let hash = 2166136261;
  for (const letter of `${SEED}/${purpose}/${code}`) {
    hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619);
  }
  // The last letters of a text stir the upper bits too little; these steps spread them.
  hash = Math.imul(hash ^ (hash >>> 16), 2246822507);
  hash = Math.imul(hash ^ (hash >>> 13), 3266489909);
  return ((hash ^ (hash >>> 16)) >>> 0) / 4294967296;
};

export const between = (code: string, purpose: string, least: number, most: number): number =>
  least + Math.floor(chance(code, purpose) * (most - least + 1));

export const oneOf = <T>(code: string, purpose: string, choices: readonly T[]): T =>
  choices[Math.floor(chance(code, purpose) * choices.length)] as T;
