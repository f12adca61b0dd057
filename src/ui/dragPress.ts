/** A phone takes the touch from what is dragged, so that it is no press. */
export const dragIsNoPress = (): void => undefined;
