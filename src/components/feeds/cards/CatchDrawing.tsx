import { Component, type ErrorInfo, type PropsWithChildren } from 'react';

interface Props {
  onError?: (error: Error, info: ErrorInfo) => void;
  /** What the log names: "activity" or "comment". */
  what: string;
  record: object;
}

/** A record that can't be drawn leaves a gap instead of taking the list with it. */
export class CatchDrawing extends Component<PropsWithChildren<Props>, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    const { onError, what, record } = this.props;
    if (onError) {
      onError(error, info);
      return;
    }
    console.error(error);
    console.error(`The following ${what} caused the previous error`);
    console.error('id' in record && record.id); // the rest is a member's
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
