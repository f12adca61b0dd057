/** A browser's gestures need nothing around the app, and their code comes with the first page that has some. */
export { View as GestureRoot } from 'react-native';
