import { App } from '@/app/root/App'; import { Alert } from 'react-native'; export const q = [App, Alert];
