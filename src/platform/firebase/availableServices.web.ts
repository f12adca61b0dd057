export { localServices as availableServices } from './localServices';
