/*
 * Lets the shopper pick, replace and remove one file, and shows how its upload stands. The upload
 * state belongs to the caller: it comes in as `value`, and each step goes out through `onChange`,
 * first as sending, then as the result, or as an empty object after removal. The file dialog and
 * drag and drop both end in `upload`, which passes the file to `uploadFile`. Only the drag
 * highlight and the pending removal question are local state.
 */
import { observer } from 'mobx-react-lite';
import { type DragEvent, useRef, useState } from 'react';
import { useFocusOnChange } from '../../../shared/hooks/effects';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { type Upload, uploadFile } from './upload';
import './FileUploader.css';
import { texts } from './texts';

interface FileUploaderProps {
  /**
   * An empty object stands for no file, `isSending` for a running upload, and `success` tells how
   * a finished one ended.
   */
  value: Upload;
  onChange: (upload: Upload) => void;
  /** Price of the option. */
  price?: number | null;
}

/** Uploads one image or PDF for a configurable product, by file dialog or drag and drop. */
export const FileUploader = observer(function FileUploader({ value, onChange, price }: FileUploaderProps) {
  const services = useServices();
  const { mobileService } = services;
  const { changeImage, imageUpload } = texts;
  const { browse, dragAndDrop, dragAndDropAfterSuccess, uploadADifferentImage, uploadPhoto } = imageUpload.uploadCTA;
  const [isDragging, setDragging] = useState(false);
  const [isConfirmingRemoval, setConfirmingRemoval] = useState(false);
  const root = useRef<HTMLDivElement>(null);
  const { isMobile } = mobileService;
  // Tests for the key itself, which also lets TypeScript tell the members of the union apart.
  const isUploading = 'isSending' in value;

  // The focused control is removed by each of these changes.
  useFocusOnChange(root, isConfirmingRemoval ? '.file-uploader-question button' : 'input', isUploading);

  // The file is undefined when the picker reports no selection or when something other than a
  // file, such as selected text, is dropped.
  async function upload(file: File | undefined) {
    // Only one upload at a time: the response to the first one could arrive last and replace the second file.
    if (!file || isUploading) return;
    // Set before the request starts: it replaces the picker with the loading dots and makes
    // `isUploading` true. The drop area stays active meanwhile, which is why the check above is
    // needed.
    onChange({ isSending: true });
    onChange(await uploadFile(file, services));
  }

  // Cancelling `dragenter` and `dragover` marks the element as a drop target; without it the
  // browser fires no `drop` event here.
  const handleDrag = (isOver: boolean) => (event: DragEvent) => {
    event.preventDefault();
    setDragging(isOver);
  };

  // The shared handler removes the highlight and keeps the browser from opening the file itself.
  // When several files are dropped, the first one is used.
  function handleDrop(event: DragEvent) {
    handleDrag(false)(event);
    void upload(event.dataTransfer.files[0]);
  }

  // The question is reset too, or the next uploaded file would appear with it instead of its
  // preview.
  function remove() {
    setConfirmingRemoval(false);
    onChange({});
  }

  // A plain function and not a component: a component type created on each render would make React
  // remount the input every time.
  const renderPicker = (label: string) => <FilePicker label={label} onChoose={upload} />;

  // What is shown follows from `value`: while sending there is no `success`, so neither the
  // preview nor an error appears. A price of 0 or null adds no line.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the file input is the accessible alternative to drag and drop
    <div
      ref={root}
      className={isDragging ? 'file-uploader dragging' : 'file-uploader'}
      onDragEnter={handleDrag(true)}
      onDragOver={handleDrag(true)}
      onDragLeave={handleDrag(false)}
      onDrop={handleDrop}
    >
      {value.success &&
        (isConfirmingRemoval ? (
          <RemovalConfirmation onCancel={() => setConfirmingRemoval(false)} onRemove={remove} />
        ) : (
          <UploadedFile file={value} onRemove={() => setConfirmingRemoval(true)} />
        ))}
      {isUploading ? (
        <LoadingDots />
      ) : isMobile ? (
        <p>{renderPicker(value.success ? changeImage : uploadPhoto)}</p>
      ) : value.success ? (
        <p>
          {imageUpload.success} {dragAndDropAfterSuccess} {renderPicker(browse)} {uploadADifferentImage}
        </p>
      ) : (
        <p>
          <FontIcon className="icon-upload" /> {dragAndDrop} {renderPicker(browse)}
        </p>
      )}
      {(isMobile || !value.success) && (
        <small>
          <Markup html={imageUpload.uploadRestrictions} />
        </small>
      )}
      {value.success === false && (
        <p className="file-uploader-error" role="alert">
          {imageUpload.invalid[value.invalidLang]}
        </p>
      )}
      {price ? <p>+ {formatCurrency(price)}</p> : null}
    </div>
  );
});

/**
 * The input is hidden visually but stays focusable, and as it sits inside the label, a click on
 * the text opens the file dialog.
 */
const FilePicker = observer(function FilePicker({
  label,
  onChoose,
}: {
  label: string;
  onChoose: (file?: File) => void;
}) {
  // `join` without an argument separates the types by commas, the format `accept` expects. The
  // attribute narrows the file dialog only; dropped files go to `uploadFile` without passing it.
  const { imageUploadRestrictions } = useServices().config;
  return (
    <label className="file-uploader-picker">
      {label}
      <input
        type="file"
        className="visually-hidden"
        accept={imageUploadRestrictions.types.join()}
        onChange={({ target }) => {
          onChoose(target.files?.[0]);
          // Otherwise choosing the same file again fires no `change` event.
          target.value = '';
        }}
      />
    </label>
  );
});

/**
 * `FileUploader` looks for the buttons by the class `file-uploader-question` when it moves the
 * focus, so the two must change together.
 */
const RemovalConfirmation = observer(function RemovalConfirmation({
  onCancel,
  onRemove,
}: {
  onCancel: () => void;
  onRemove: () => void;
}) {
  const { cancel, imageUpload, remove } = texts;
  const analytics = useAnalyticsProps();
  return (
    <div className="file-uploader-question">
      <p>{imageUpload.wantToRemove}</p>
      <Button
        variant="outline"
        {...analytics.click('configurable product image upload delete confirmation cancel button', 'click')}
        onClick={onCancel}
      >
        {cancel}
      </Button>
      <Button
        {...analytics.click('configurable product image upload delete confirmation remove button', 'click')}
        onClick={onRemove}
      >
        {remove}
      </Button>
    </div>
  );
});

/**
 * `Extract` limits the prop to finished uploads, so `src`, `name` and `type` need no checks. An
 * `img` can't be relied on to draw a PDF, hence the icon.
 */
const UploadedFile = observer(function UploadedFile({
  file,
  onRemove,
}: {
  file: Extract<Upload, { success: true }>;
  onRemove: () => void;
}) {
  const { mobileService } = useServices();
  const { remove } = texts;
  return (
    <div className="file-uploader-preview">
      {file.type === 'application/pdf' ? (
        <FontIcon className="icon-note" label={texts.aria.uploaded} />
      ) : (
        <img src={file.src} alt={texts.aria.uploaded} />
      )}
      <span>{file.name}</span>
      {mobileService.isMobile ? (
        <Button variant="plain" round iconBefore="icon-delete" aria-label={remove} onClick={onRemove} />
      ) : (
        <Button variant="link" onClick={onRemove}>
          {remove}
        </Button>
      )}
    </div>
  );
});
