import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../signIn/texts';

export const texts = defineTexts({ profileSaved: 'Profile updated successfully.', success: 'Success' }, parentTexts);
