import { createContext, type ReactNode } from 'react';
import { useSubject } from '@/platform/useSubject';
import { dialogPopupService, type DialogPopupOptions } from './dialogPopupService';

export const DialogPopupContext = createContext<DialogPopupOptions | null>(null);

export function DialogPopupContextProvider({ children }: { children: ReactNode }) {
  return <DialogPopupContext value={useSubject(dialogPopupService.dialog$)}>{children}</DialogPopupContext>;
}
