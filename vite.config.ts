import { defineConfig } from 'vite';
import { sandbox } from './tools/sandbox.ts';
import { settings } from './tools/settings.ts';
import { sourceMaps } from './tools/sourceMaps.ts';
import { texts } from './tools/texts.ts';

export default defineConfig({
  base: './', // the container may load the page as a file
  plugins: [settings(), texts(), sandbox(), sourceMaps('dist-maps')],
  build: {
    target: 'es2022',
    sourcemap: 'hidden',
    rolldownOptions: {
      input: ['index.html', 'psnauth.html', 'msauth.html'],
      output: { keepNames: true }, // class names are element classes and telemetry ids
    },
  },
  server: { host: '127.0.0.1', port: 5173 },
});
