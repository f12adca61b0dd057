export { remoteConfigLocal as remoteConfigService } from './remoteConfigLocal';
