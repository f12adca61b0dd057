import { createContext, type ReactNode } from 'react';
import { useSubject } from '@/platform/useSubject';
import { toastService, type ToastOptions } from './toastService';

export const ToastContext = createContext<ToastOptions | null>(null);

export function ToastContextProvider({ children }: { children: ReactNode }) {
  return <ToastContext value={useSubject(toastService.toast$)}>{children}</ToastContext>;
}
