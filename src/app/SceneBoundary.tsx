import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { TryAgain } from '#/components/waiting/TryAgain';
import { goBack } from '#/core/navigation/back';
import { report } from '#/core/notices/report';
import { Arrived } from './arrival';

interface Props {
  onRetry: () => void;
  children: ReactNode;
}

/** Shows an error if a scene or its dialog fails to render. The rest of the application stays usable. */
export class SceneBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    report(error, { operation: 'draw a scene' });
  }

  private readonly retry = () => {
    this.props.onRetry();
    this.setState({ hasFailed: false });
  };

  override render() {
    return this.state.hasFailed ? <SceneFailure onRetry={this.retry} /> : this.props.children;
  }
}

export function SceneFailure({ onRetry }: { onRetry: () => void }) {
  return (
    <Arrived>
      <View style={styles.notice}>
        <TryAgain onPress={onRetry} />
        <Button label="GO BACK" kind="outline" onPress={goBack} />
      </View>
    </Arrived>
  );
}

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
