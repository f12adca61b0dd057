/** The sheet's own field asks for the phone's keyboard, which a browser looks after itself. */
export { TextInput as SheetTextInput } from 'react-native';
