import { Component, type ErrorInfo, type PropsWithChildren } from 'react';

interface Props {
  onError?: (error: Error, info: ErrorInfo) => void;
  /** Type of the record in the log: "activity" or "comment". */
  recordType: string;
  record: object;
}

/**
 * Error boundary around a single record. If the record can't be rendered, only its row is missing from the list. Unlike
 * `ErrorBoundary`, it can pass the error to the parent component.
 */
export class RecordErrorBoundary extends Component<
  PropsWithChildren<Props>,
  { hasFailed: boolean }
> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    const { onError, recordType, record } = this.props;
    if (onError) {
      onError(error, info);
      return;
    }
    console.error(error);
    console.error(`The following ${recordType} caused the previous error`);
    console.error('id' in record && record.id); // the other fields are private
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
