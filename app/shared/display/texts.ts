import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    changeImage: 'Change Image',
    deliveryOnly: 'Delivery only',
    imageUpload: {
      invalid: {
        generic:
          "The file that you're trying to upload is invalid. File types: JPG, PNG, TIFF, or PDF. Maximum file size: 10MB",
        size: "The image you're trying to upload is too big. Please upload a file that is 10MB or less.",
        type: "The file that you're trying to upload is invalid. Please upload a JPG, PNG, TIFF, or PDF.",
      },
      success: 'Your image was successfully uploaded.',
      uploadCTA: {
        browse: 'browse',
        dragAndDrop: 'Drag image to upload or',
        dragAndDropAfterSuccess: 'Drag an image or',
        uploadADifferentImage: 'to upload a different image.',
        uploadPhoto: 'Upload a Photo',
      },
      uploadRestrictions: 'JPG, PNG, TIFF, or PDF allowed. Maximum file size: 10MB',
      wantToRemove: 'Are you sure you want to remove this image?',
    },
    noProductFound: 'No Product Found',
    pickupOnly: 'Pickup only',
    /** Stands after the title of every page, in place of the client's name. */
    titleTagDescription: '',
    uploadedImage: 'uploaded image',
    aria: {
      uploaded: 'Uploaded',
    },
  },
  above,
);
