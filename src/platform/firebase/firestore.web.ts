export { firestoreLocal as firestoreService } from './firestoreLocal';
