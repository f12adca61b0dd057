import { Image, type ImageProps, type ImageSourcePropType } from 'react-native';
import { SETTINGS } from './settings';

// What the bundler gives for a picture has no type of its own.
const packaged = (source: ImageSourcePropType) => source;

/** The pictures packaged with the app. `artwork` holds the drawings that they are made from. */
export const IMAGES = {
  TELVO_LOGO_SMALL: packaged(require('../../assets/images/telvo-logo-small.png')),
  TELVO_LOGO_BLACK: packaged(require('../../assets/images/telvo-logo-black.png')),
  TELVO_LOGO_BLACK_SPLASH: packaged(require('../../assets/images/splash.png')),
  TELVO_LOGO_WHITE: packaged(require('../../assets/images/telvo-logo-white.png')),
  TELVO_LOGO_BARS: packaged(require('../../assets/images/telvo-logo-bars.png')),
  TELVO_DEFAULT: packaged(require('../../assets/images/telvo-default.png')),
  CARDBOARD_BOX_CLOSED: packaged(require('../../assets/images/cardboard-box-closed.png')),
  CARDBOARD_BOX_PILE: packaged(require('../../assets/images/cardboard-box-pile.png')),
  LINK_TV_LICENCE: {
    CAMERA: packaged(require('../../assets/images/link-tv-licence/camera.png')),
    FOLDER: packaged(require('../../assets/images/link-tv-licence/folder.png')),
    IMAGE: packaged(require('../../assets/images/link-tv-licence/image.png')),
    LOADER_LOGO: packaged(require('../../assets/images/link-tv-licence/loader-logo.png')),
    TVLicenseImage: packaged(require('../../assets/images/link-tv-licence/tv-license-logo.png')),
  },
  CART: {
    CARDBOARD_BOX_EMPTY: packaged(require('../../assets/images/cart/cardboard-box-empty.png')),
  },
  PAYMENT: {
    GENERIC_CARD: packaged(require('../../assets/images/payment/generic-card.png')),
  },
  PRODUCT: {
    LIQUOR_AGE_RESTRICTION: packaged(require('../../assets/images/product/liquor-age-restriction.png')),
    NOT_FOUND: packaged(require('../../assets/images/product/not-found.png')),
    REVIEWS: packaged(require('../../assets/images/product/reviews.png')),
    BkwIcon: packaged(require('../../assets/images/product/bkwIcon.png')),
  },
  WISHLIST: {
    WISHLIST_EMPTY: packaged(require('../../assets/images/wishlist/wishlist-empty.png')),
  },
  /** By the code of a department of the shop. */
  CATEGORIES: {
    A: packaged(require('../../assets/images/categories/groceries.png')),
    B: packaged(require('../../assets/images/categories/liquor.png')),
    C: packaged(require('../../assets/images/categories/household.png')),
    D: packaged(require('../../assets/images/categories/baby.png')),
    E: packaged(require('../../assets/images/categories/health-and-beauty.png')),
    F: packaged(require('../../assets/images/categories/pets.png')),
    G: packaged(require('../../assets/images/categories/appliances.png')),
    H: packaged(require('../../assets/images/categories/tv-and-audio.png')),
    I: packaged(require('../../assets/images/categories/computers-and-phones.png')),
    J: packaged(require('../../assets/images/categories/furniture-and-home.png')),
    K: packaged(require('../../assets/images/categories/garden-and-pool.png')),
    L: packaged(require('../../assets/images/categories/camping-and-sport.png')),
    M: packaged(require('../../assets/images/categories/toys-and-games.png')),
    N: packaged(require('../../assets/images/categories/office-and-school.png')),
    O: packaged(require('../../assets/images/categories/hardware-and-auto.png')),
  },
  RETURN_POLICY: {
    RETURN_PROCESS_STEP_1: packaged(require('../../assets/images/return-policy/return-process-step-1.png')),
    RETURN_PROCESS_STEP_2: packaged(require('../../assets/images/return-policy/return-process-step-2.png')),
    RETURN_PROCESS_STEP_3: packaged(require('../../assets/images/return-policy/return-process-step-3.png')),
    RETURN_PROCESS_STEP_4: packaged(require('../../assets/images/return-policy/return-process-step-4.png')),
  },
  NEGATIVE_JOURNEYS: {
    OPEN_BOX: packaged(require('../../assets/images/negative-journeys/open_box.png')),
  },
  NOTIFICATIONS: {
    ANDROID_SWITCH: packaged(require('../../assets/images/notifications/android_switch.png')),
    IOS_SWITCH: packaged(require('../../assets/images/notifications/ios_switch.png')),
    IOS_BELL: packaged(require('../../assets/images/notifications/ios_bell.png')),
  },
  MAP: packaged(require('../../assets/images/map.png')),
};

/** Pictures fetched from the web. */
export const IMAGE_URIS = {
  TELVO_LOGO: `${SETTINGS.webShopTestUrl}/sys-master/images/h82/h5b/9290267754526/telvo_logo_150x30.png`,
};

/** An image that always shows `picture`, whatever else the caller sets. */
const imageOf = (picture: ImageSourcePropType) =>
  function PackagedImage(props: ImageProps | Omit<ImageProps, 'source'>) {
    return <Image {...props} source={picture} />;
  };

const ImageComponents = {
  TelvoLogoSmall: imageOf(IMAGES.TELVO_LOGO_SMALL),
  TelvoLogoBlack: imageOf(IMAGES.TELVO_LOGO_BLACK),
  TelvoLogoBars: imageOf(IMAGES.TELVO_LOGO_BARS),
  TelvoDefault: imageOf(IMAGES.TELVO_DEFAULT),
  CardboardBoxClosed: imageOf(IMAGES.CARDBOARD_BOX_CLOSED),
  CardboardBoxPile: imageOf(IMAGES.CARDBOARD_BOX_PILE),
  LinkTVLicence: {
    Camera: imageOf(IMAGES.LINK_TV_LICENCE.CAMERA),
    Folder: imageOf(IMAGES.LINK_TV_LICENCE.FOLDER),
    Image: imageOf(IMAGES.LINK_TV_LICENCE.IMAGE),
    LoaderLogo: imageOf(IMAGES.LINK_TV_LICENCE.LOADER_LOGO),
  },
  Cart: { CardboardBoxEmpty: imageOf(IMAGES.CART.CARDBOARD_BOX_EMPTY) },
  Product: {
    LiquorAgeRestriction: imageOf(IMAGES.PRODUCT.LIQUOR_AGE_RESTRICTION),
    NotFound: imageOf(IMAGES.PRODUCT.NOT_FOUND),
    Reviews: imageOf(IMAGES.PRODUCT.REVIEWS),
    BkwIcon: imageOf(IMAGES.PRODUCT.BkwIcon),
  },
  Wishlist: { WishlistEmpty: imageOf(IMAGES.WISHLIST.WISHLIST_EMPTY) },
  Categories: {
    A: imageOf(IMAGES.CATEGORIES.A),
    B: imageOf(IMAGES.CATEGORIES.B),
    C: imageOf(IMAGES.CATEGORIES.C),
    D: imageOf(IMAGES.CATEGORIES.D),
    E: imageOf(IMAGES.CATEGORIES.E),
    F: imageOf(IMAGES.CATEGORIES.F),
    G: imageOf(IMAGES.CATEGORIES.G),
    H: imageOf(IMAGES.CATEGORIES.H),
    I: imageOf(IMAGES.CATEGORIES.I),
    J: imageOf(IMAGES.CATEGORIES.J),
    K: imageOf(IMAGES.CATEGORIES.K),
    L: imageOf(IMAGES.CATEGORIES.L),
    M: imageOf(IMAGES.CATEGORIES.M),
    N: imageOf(IMAGES.CATEGORIES.N),
    O: imageOf(IMAGES.CATEGORIES.O),
  },
  ReturnPolicy: {
    ReturnProcessStep1: imageOf(IMAGES.RETURN_POLICY.RETURN_PROCESS_STEP_1),
    ReturnProcessStep2: imageOf(IMAGES.RETURN_POLICY.RETURN_PROCESS_STEP_2),
    ReturnProcessStep3: imageOf(IMAGES.RETURN_POLICY.RETURN_PROCESS_STEP_3),
    ReturnProcessStep4: imageOf(IMAGES.RETURN_POLICY.RETURN_PROCESS_STEP_4),
  },
};

export default ImageComponents;
