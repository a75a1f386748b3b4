import { Component, type ErrorInfo, type PropsWithChildren } from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { FailedPage } from './PageNotice';

type Props = PropsWithChildren<{
  /** Names what can't be drawn in the report. */
  place: string;
  /** Comes before the next try. */
  onRetry?: () => void;
  /** What a row of a list shows. The row leaves a gap, until it shows another record. */
  row?: unknown;
}>;

type State = { hasFailed: boolean } & Pick<Props, 'row'>;

/** An error's own message may quote what a member has written: its name and where it happened say enough. */
function withoutMessage({ name, message, stack = '' }: Error): Error {
  const report = new Error(`Not drawn: ${name}`);
  report.stack = message ? stack.replaceAll(message, '') : stack;
  return report;
}

/** An error while drawing costs the part inside, which says so and can be tried again, not the whole app. */
export class FailureBoundary extends Component<Props, State> {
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
