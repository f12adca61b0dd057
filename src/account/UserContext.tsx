import { createContext, type ReactNode } from 'react';
import { useSubject } from '@/platform/useSubject';
import type { UserInfo } from './userRecords';
import { userService } from './userService';

export interface UserContextValue {
  /** Absent while nobody is signed in or the record has not arrived. */
  user?: UserInfo;
}

export const UserContext = createContext<UserContextValue>({});

export function UserContextProvider({ children }: { children: ReactNode }) {
  const user = useSubject(userService.user$);
  return <UserContext value={user ? { user } : {}}>{children}</UserContext>;
}
