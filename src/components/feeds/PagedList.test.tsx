/*
 * Renders a list with one row inside fixed safe area metrics, once without a tab bar layout and
 * once with one, and compares the bottom padding of the list content.
 */
import { TabBarLayoutContext } from '@react-navigation/bottom-tabs';
import { render, screen } from '@testing-library/react-native';
import { FlatList, StyleSheet, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { PagedList } from './PagedList';

const metrics = {
  frame: { x: 0, y: 0, width: 360, height: 720 },
  insets: { top: 24, right: 0, bottom: 48, left: 0 },
};

// The bottom inset is 48 in both cases. It should become the padding without a tab bar, and 0 when
// a tab bar layout is provided.
test.each([
  ['ends above the buttons of Android', undefined, 48],
  ['has no extra space above the tab bar', { width: 360, height: 108 }, 0],
])('%s', (_, tabBarLayout, paddingBottom) => {
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <TabBarLayoutContext value={tabBarLayout}>
        <PagedList
          rows={['Ann']}
          status="ready"
          hasMore={false}
          load={() => {}}
          keyExtractor={(name) => name}
          renderRow={(name) => <Text>{name}</Text>}
          empty={<Text>Nothing</Text>}
        />
      </TabBarLayoutContext>
    </SafeAreaProvider>,
  );
  // Flattening makes the comparison independent of whether the style is an object or an array.
  const { contentContainerStyle } = screen.UNSAFE_getByType(FlatList).props;
  expect(StyleSheet.flatten(contentContainerStyle)).toEqual({ paddingBottom });
});
