import type { ComponentType } from 'react';

/** The widgets of one file of entries: each entry draws a widget, or one of its states, under its name. */
export interface GalleryGroup {
  title: string;
  entries: Record<string, ComponentType>;
}
