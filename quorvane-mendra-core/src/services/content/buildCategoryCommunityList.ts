const apps = ['Vdr', 'Lum', 'Nor', 'Dax', 'Pel', 'Sut', 'Tav', 'Wen', 'Osk', 'Rif', 'Qeb'] as const;

type EnabledApps = { [App in (typeof apps)[number] as `enabledIn${App}`]?: boolean };

/** Returns the apps that show an article category, such as "VDR, WEN". */
export function buildCategoryCommunityList(category?: EnabledApps | null): string {
  return apps
    .filter((app) => category?.[`enabledIn${app}`])
    .map((app) => app.toUpperCase())
    .join(', ');
}
