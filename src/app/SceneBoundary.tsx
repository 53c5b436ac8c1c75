import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { goBack } from '#/core/back';
import { ERROR_MESSAGE } from '#/core/notify';
import { report } from '#/core/report';

interface Props {
  /** Before the scene is tried again. */
  onRetry: () => void;
  children: ReactNode;
}

/** A scene that fails to load or to draw says so and leaves the rest of the application usable. */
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
    if (!this.state.hasFailed) return this.props.children;
    return (
      <View style={styles.notice}>
        <Text style={styles.text}>{ERROR_MESSAGE}</Text>
        <Button label="TRY AGAIN" onPress={this.retry} />
        <Button label="GO BACK" kind="outline" onPress={goBack} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14 },
  text: { fontSize: 16 },
});
