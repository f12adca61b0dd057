export { messagingLocal as messagingService } from './messagingLocal';
