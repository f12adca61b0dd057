import 'react-native-gesture-handler';
// First and never lazily: a phone may start the app only to deliver a message.
import '@/notifications/pushIntake';
import { registerRootComponent } from 'expo';
import { App } from '@/app/root/App';

registerRootComponent(App);
