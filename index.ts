import '@/platform/device/gestureRoot';
import { registerRootComponent } from 'expo';
import { App } from '@/app/App';
// Never lazily: a phone may start the app only to deliver a message.
import '@/notifications/pushIntake';

registerRootComponent(App);
