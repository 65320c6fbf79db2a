/*
 * Renders the shop's form parts with sample data: phone and province inputs, file uploads, and the
 * placeholder, notice and error displays. Inputs that can be edited hold their value in local
 * state, and nothing is sent from here.
 */
import { useState } from 'react';
import { FileUploader } from '../../app/components/product/options/FileUploader';
import type { Upload } from '../../app/components/product/options/upload';
import { NoticeModal } from '../../app/shared/display/NoticeModal';
import { PlaceholderImage } from '../../app/shared/display/PlaceholderImage';
import { PhoneInput } from '../../app/shared/forms/PhoneInput';
import { PreferredPhoneNumberSelect } from '../../app/shared/forms/PreferredPhoneNumberSelect';
import { ProvinceSelect } from '../../app/shared/forms/ProvinceSelect';
import { DefaultErrorFallback } from '../../app/shared/modals/ErrorBoundary';

/**
 * A finished upload. `as const` keeps `success` and `invalid` as literal types instead of widening
 * them to `boolean`.
 */
const CAKE = {
  success: true,
  invalid: false,
  src: '/pictures/products/101.svg',
  type: 'image/png',
  url: '/cake.png',
  name: 'cake-with-a-name-that-goes-on-and-on-until-nobody-reads-it-any-more.png',
  id: 1,
} as const;

export function Forms() {
  const [phone, setPhone] = useState('5551234567');
  const [preferred, setPreferred] = useState<string>();
  const [province, setProvince] = useState('');
  return (
    <div className="kit-columns">
      <PhoneInput label="Phone" value={phone} onChange={setPhone} />
      <PhoneInput label="Mobile phone" value="555" onChange={() => {}} error="This number isn't complete" />
      <PreferredPhoneNumberSelect value={preferred} onChange={setPreferred} />
      <ProvinceSelect value={province} onChange={setProvince} />
    </div>
  );
}

export function Uploads() {
  // Three starting points: nothing chosen yet, a finished upload, and one refused for its size.
  // The list is fixed, so the index is a stable key.
  return [{}, CAKE, { success: false, invalidLang: 'size' } as const].map((upload, index) => (
    <UploadExample key={index} start={upload} />
  ));
}

/**
 * A component of its own because each upload needs its own state, and hooks must not be called
 * inside a `map` callback.
 */
function UploadExample({ start }: { start: Upload }) {
  // `start` counts on the first render only; a later change of the prop would not reach the
  // uploader.
  const [upload, setUpload] = useState(start);
  return <FileUploader value={upload} onChange={setUpload} price={4.5} />;
}

export function Waiting() {
  return (
    <>
      <PlaceholderImage type="productCell" />
      <NoticeModal>Your browser is old. The shop may look odd in it.</NoticeModal>
      <DefaultErrorFallback resetErrorBoundary={() => {}} />
    </>
  );
}
