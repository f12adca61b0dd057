import type { Role } from 'react-native';

/** Of a list of options. A phone knows no role of its own for that. */
export const OPTIONS_ROLE: Role = 'list';
