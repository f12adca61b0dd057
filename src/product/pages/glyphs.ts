import { deviceInfo } from '@/platform/device/deviceInfo';
import { icon } from '@/ui/icons/icon';

/** A star that is filled with its colour. */
export const FilledStar = icon({
  size: [24, 24],
  layers: [
    [
      'M11.53 2.29a.53.53 0 0 1 .94 0l2.32 4.68a2.1 2.1 0 0 0 1.59 1.16l5.17.76a.53.53 0 0 1 .29.9l-3.74 3.64a2.1 2.1 0 0 0-.61 1.88l.89 5.14a.53.53 0 0 1-.78.56l-4.61-2.43a2.1 2.1 0 0 0-1.98 0L6.4 21.01a.53.53 0 0 1-.77-.56l.88-5.14a2.1 2.1 0 0 0-.61-1.88L2.16 9.79a.53.53 0 0 1 .29-.9l5.17-.76a2.1 2.1 0 0 0 1.6-1.16Z',
      1,
    ],
  ],
});

/** The sign for sharing that the phone's own apps have. */
export const ShareSign = icon(
  deviceInfo.platform === 'ios'
    ? 'M8 9H6a2 2 0 0 0-2 2v8a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-8a2 2 0 0 0-2-2h-2M12 15V3M8 6l4-4 4 4'
    : 'M18 8a3 3 0 1 0 0-6 3 3 0 0 0 0 6M6 15a3 3 0 1 0 0-6 3 3 0 0 0 0 6M18 22a3 3 0 1 0 0-6 3 3 0 0 0 0 6M8.6 13.5l6.8 4M15.4 6.5l-6.8 4',
);
