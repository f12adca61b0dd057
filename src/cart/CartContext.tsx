import { createContext, useState, type ReactNode } from 'react';
import { useComponentMount } from '@/platform/appHooks';
import { watchComingBack } from '@/platform/device/comingBack';
import { cartService } from './cartService';
import type { CartResponse } from './records';
import { regroupBundles } from './regroupBundles';

/** The current trolley with its deals regrouped; null until one has arrived. */
export const CartContext = createContext<CartResponse | null>(null);

export function CartContextProvider({ children }: { children: ReactNode }) {
  const [response, setResponse] = useState<CartResponse | null>(null);

  useComponentMount(() => {
    // At once, within the emission: whoever waits for a load gets the regrouped record.
    const subscription = cartService.cart$.subscribe((current) => {
      if (current) regroupBundles(current);
      setResponse(current);
    });
    return () => subscription.unsubscribe();
  });

  useComponentMount(() => watchComingBack(() => cartService.doubt()));

  return <CartContext value={response}>{children}</CartContext>;
}
