import { useState } from 'react';

/**
 * How often an open page was given new parameters: "navigate" hands them to the page of that name that is open already.
 * As a key, it makes the page begin anew.
 */
export function useParametersCount(params: object | undefined): number {
  const [seen, setSeen] = useState({ params, count: 0 });
  if (seen.params === params) return seen.count;
  setSeen({ params, count: seen.count + 1 });
  return seen.count + 1;
}
