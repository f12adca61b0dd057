import type { ReactNode } from 'react';

/** A browser's password manager looks for an address and a password in one form. Nothing is ever sent by the form itself. */
export function Form({ children }: { children: ReactNode }) {
  return (
    <form style={{ display: 'contents' }} onSubmit={(event) => event.preventDefault()}>
      {children}
    </form>
  );
}
