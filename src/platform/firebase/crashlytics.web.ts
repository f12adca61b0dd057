export { crashlyticsLocal as crashService } from './crashlyticsLocal';
