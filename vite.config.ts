import { defineConfig } from 'vite';
import { sandbox } from './tools/sandbox.ts';
import { texts } from './tools/texts.ts';

export default defineConfig({
  plugins: [texts(), sandbox()],
  build: {
    target: 'es2022',
    sourcemap: true,
    rolldownOptions: { output: { keepNames: true } }, // class names are element classes and telemetry ids
  },
  server: { host: '127.0.0.1', port: 5173 },
});
