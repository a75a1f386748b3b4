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

/** Types of stored images. An image's URL contains its type. */
export const ImageType = {
  /** Photo uploaded by a member. */
  PROFILE_PIC: 'PROFILE_PIC',
  /** Stock images that members can choose instead of a photo. */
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

/** Stored image or podcast file. */
export interface Image {
  _id: string;
  /** Public URL. */
  url: string;
  type?: ImageType;
  fileName?: string;
  folderName?: string;
  contentType?: string;
  /** Signed URL for uploading the file. Only in the response of `getProfilePhotoUploadUrl`. */
  uploadUrl?: string;
  cropMeta?: { x: number; y: number; zoom: number };
  /** URL of the uncropped photo. */
  originalPhotoUrl?: string;
  created?: string | Date;
  lastUpdated?: string | Date;
  lastUpdatedBy?: string;
  deleted?: boolean;
  deletedDate?: string | Date;
}
