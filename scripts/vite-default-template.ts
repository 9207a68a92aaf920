import { existsSync } from 'node:fs';
import { cp, mkdir } from 'node:fs/promises';
import path from 'node:path';
import { type Plugin, runnerImport } from 'vite';

/** Puts the templates that ship with the application into the build's folder `template`: `assets/template/default` becomes a package. */
export function defaultTemplate(): Plugin {
  let project: string;
  let build: string;
  return {
    name: 'default-template',
    apply: (_, { isSsrBuild }) => isSsrBuild === true,
    configResolved(config) {
      project = config.root;
      build = path.resolve(project, config.build.outDir);
    },
    async closeBundle() {
      const load = async <Module>(file: string) => (await runnerImport<Module>(path.join(project, file))).module;
      const { readSettings } = await load<typeof import('../shell/settings')>('shell/settings.ts');
      const { createTemplatePackageFiles } = await load<typeof import('../shell/packages/template-package-files')>(
        'shell/packages/template-package-files.ts',
      );

      const sources = path.join(project, 'assets/template');
      const shipped = path.join(build, 'template');
      await mkdir(shipped, { recursive: true });
      for (const name of ['template_snapshot', 'template_snapshot.json', 'template_snapshot.meta.json'])
        if (existsSync(path.join(sources, name)))
          await cp(path.join(sources, name), path.join(shipped, name), { recursive: true });
      const packages = createTemplatePackageFiles(readSettings(path.join(project, 'settings.json')));
      await packages.packFolder(path.join(sources, 'default'), path.join(shipped, 'default.qvtpl'));
    },
  };
}
