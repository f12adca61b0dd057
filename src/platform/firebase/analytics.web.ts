export { analyticsLocal as analyticsService } from './analyticsLocal';
