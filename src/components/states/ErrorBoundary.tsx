import { Component, type ErrorInfo, type PropsWithChildren } from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { FailedPage } from './PageNotice';

type Props = PropsWithChildren<{
  /** Identifies the failed component in the error report. */
  place: string;
  /** Called before the children are rendered again. */
  onRetry?: () => void;
  /** For list rows: the row's data. A row that throws renders nothing until its data changes. */
  row?: unknown;
}>;

type State = { hasFailed: boolean } & Pick<Props, 'row'>;

/** Removes the error's message, which may quote members' texts. The name and the stack trace are enough. */
function withoutMessage({ name, message, stack = '' }: Error): Error {
  const sanitizedError = new Error(`Not drawn: ${name}`);
  sanitizedError.stack = message ? stack.replaceAll(message, '') : stack;
  return sanitizedError;
}

/** Error boundary. Shows an error page with a retry button instead of its children; the rest of the app keeps working. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { hasFailed: false };

  static getDerivedStateFromProps = ({ row }: Props, state: State): State | null =>
    row === state.row ? null : { hasFailed: false, row };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(failure: unknown, { componentStack }: ErrorInfo) {
    const error = failure instanceof Error ? failure : new Error();
    QVErrorTracker.notify(withoutMessage(error), { place: this.props.place, componentStack });
  }

  private readonly retry = () => {
    this.props.onRetry?.();
    this.setState({ hasFailed: false });
  };

  override render() {
    const { row, children } = this.props;
    if (!this.state.hasFailed) return children;
    return row === undefined ? <FailedPage onRetry={this.retry} /> : null;
  }
}
