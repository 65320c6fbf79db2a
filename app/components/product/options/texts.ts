/*
 * Holds the wording for product options and image uploads, combined with the texts of the parent
 * folder through `defineTexts`. The three messages under `imageUpload.invalid` have the same keys
 * as the values of `invalidLang` in `Upload`, so the two sets must change together.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `${limit}` stands in ordinary quotes, so JavaScript leaves it in the string as a placeholder;
 * backticks would try to evaluate it here. The file size and types are fixed wording, while
 * `uploadFile` reads its limits from the configuration.
 */
export const texts = defineTexts(
  {
    added: 'Added',
    changeImage: 'Change Image',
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
    options: {
      addAnother: 'Add Another',
      anyNumber: 'Select any',
      exceededLength: 'Exceeded character limit: ${limit}',
      exceededMaximum: 'Exceeded maximum: ${limit}',
      optional: 'Optional',
      optionalUpTo: 'Optional - Maximum: ${limit}',
      required: 'Required',
      seeMore: 'See More',
      textRequired: 'Text required',
      upTo: 'Select up to ${limit}',
      uploading: 'Uploading',
    },
    uploadedImage: 'uploaded image',
    aria: {
      uploaded: 'Uploaded',
    },
  },
  parentTexts,
);
