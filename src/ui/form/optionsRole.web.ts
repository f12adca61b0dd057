import type { Role } from 'react-native';

export const OPTIONS_ROLE = 'listbox' as Role;
