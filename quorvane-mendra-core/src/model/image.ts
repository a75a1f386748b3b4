export const ImageContentType = {
  JPEG: 'image/jpeg',
  PNG: 'image/png',
} as const;
export type ImageContentType = (typeof ImageContentType)[keyof typeof ImageContentType];

export const ImageFormat = {
  PNG: 'png',
  JPG: 'jpg',
  JPEG: 'jpeg',
} as const;
export type ImageFormat = (typeof ImageFormat)[keyof typeof ImageFormat];

/** The kinds of stored images. A picture's address holds its kind. */
export const ImageType = {
  /** A photo that a member uploaded. */
  PROFILE_PIC: 'PROFILE_PIC',
  /** The stock pictures that a member can choose instead of a photo. */
  AVATARS: 'Avatars',
  CARD: 'Card',
  GROUP: 'Group',
  INTERESTS: 'Interests',
  COUNTRIES: 'Countries',
  PODCAST_IMAGE: 'Podcast_image',
  PODCAST_AUDIO: 'Podcast_audio',
  USER_ROLES: 'UserRoles',
  CATEGORY_MARQUEE_CIRCULAR: 'Category_Marquee_Circular',
  CATEGORY_MARQUEE_BACKGROUND: 'Category_Marquee_Background',
  REACTION_IMAGES: 'Reaction_Images',
} as const;
export type ImageType = (typeof ImageType)[keyof typeof ImageType];

/** A stored picture or podcast file. */
export interface Image {
  _id: string;
  /** The public address. */
  url: string;
  type?: ImageType;
  fileName?: string;
  folderName?: string;
  contentType?: string;
  /** The signed address to send the data to; only in the answer to a request for one. */
  uploadUrl?: string;
  cropMeta?: { x: number; y: number; zoom: number };
  /** The address of the uncropped photo. */
  originalPhotoUrl?: string;
  created?: string | Date;
  lastUpdated?: string | Date;
  lastUpdatedBy?: string;
  deleted?: boolean;
  deletedDate?: string | Date;
}
