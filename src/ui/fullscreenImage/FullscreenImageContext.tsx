import { createContext, useState, type ReactNode } from 'react';

export interface FullscreenImageState {
  open: boolean;
  /** The picture's address. */
  source: string | null;
  openFullscreenImage: (source: string) => void;
  /** Harmless while nothing is open. */
  closeFullscreenImage: () => void;
}

/** The one picture that lies over every screen and drawer. */
export const FullscreenImageContext = createContext<FullscreenImageState | null>(null);

export function FullscreenImageContextProvider({ children }: { children: ReactNode }) {
  const [{ open, source }, setShown] = useState<Pick<FullscreenImageState, 'open' | 'source'>>({
    open: false,
    source: null,
  });
  const openFullscreenImage = (address: string) => setShown({ open: true, source: address });
  const closeFullscreenImage = () => setShown({ open: false, source: null });
  return (
    <FullscreenImageContext value={{ open, source, openFullscreenImage, closeFullscreenImage }}>
      {children}
    </FullscreenImageContext>
  );
}
