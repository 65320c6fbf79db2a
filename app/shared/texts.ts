/**
 * Holds the wording that several parts of the storefront display, grouped by topic, next to a
 * separate object for screen readers. The placeholders in the account linking instructions stand
 * in an ordinary quoted string, so JavaScript doesn't fill them in; their names must stay intact
 * for whatever replaces them. Some upload texts are fragments that read as one sentence, such as
 * "Drag an image or", "browse" and "to upload a different image.", so reword them together. The
 * 10MB limit and the file types are mere wording here, repeated in several messages that must
 * agree.
 */
export const sharedTexts = {
  accountDetails: 'Account Details',
  changeImage: 'Change Image',
  continueShopping: 'Continue Ordering',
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
  lastName: 'Last name',
  noProductFound: 'No Product Found',
  trellisco: {
    deliveryByTrellisco: 'Delivery By Trellisco',
    linkExistingTrelliscoAccount: 'Link your existing Trellisco Account',
    linkExistingTrelliscoAccountInstructions:
      'Looks like you already have an Trellisco Account or may have recently made a change to your account. To get delivery from ${retailer} we’ll send a code to ${emailAddress}. Simply enter that code on the next screen.',
    pickupDetails: 'Pickup Details',
    poweredBy: 'Powered by',
    rateAndTip: 'Rate and Tip',
    trellisco: 'Trellisco',
    viewOrderProgress: 'View Order Progress',
  },
  tryAgain: 'Try Again',
  uploadedImage: 'uploaded image',
  wantToRemove: 'Are you sure you want to remove?',
};

/** What screen readers say. */
export const sharedAria = {
  deliveryTimeReserveATimeslot: 'Delivery Time. Reserve a Time Slot',
  secondAddress: 'Second address',
  switchDelivery: 'Switch to delivery',
  switchInstoreList: 'Switch to in-store list',
  switchPickup: 'Switch to in-store pickup',
  uploaded: 'Uploaded',
};
