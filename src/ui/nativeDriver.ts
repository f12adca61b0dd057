/** For `useNativeDriver`: a phone runs the toolkit's animations beside the script. */
export const HAS_NATIVE_DRIVER: boolean = true;
