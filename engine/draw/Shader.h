/*
 * Holds the GLSL ES sources for everything that is drawn, as a head and two bodies. The head
 * carries the page numbers from Pages into the shaders, so that both sides agree on them. The
 * vertex shader places a corner and finds its texture layer; the fragment shader samples the page,
 * then applies tint, overlay, dissolving, saturation and glow in that order. Colours are
 * multiplied by alpha throughout.
 */
#pragma once

#include <fmt/format.h>

#include <string>

#include "engine/draw/Pages.h"

// The one shader that draws everything. Colours leave it multiplied by alpha.

namespace kestrune {

// The vertex shader and the fragment shader both begin with it.
inline std::string ShaderHead() {
  // The u suffix makes the page numbers unsigned like the page input, and .0 makes the size a
  // float, since GLSL ES does not convert between these types by itself.
  return fmt::format(R"(#version 300 es
precision highp float;
const uint MostFiles = {}u, FirstPainted = {}u, Colored = {}u, Flat = {}u;
const float PageSize = {}.0;
)",
                     Pages::MostFiles, Pages::FirstPainted, Pages::Colored, Pages::Flat, Pages::Size);
}

// A file page looks up its current layer in layerOfPage; a painted page has its layer in the low
// byte of its number. Page and glow are flat because they must not be blended between corners.
constexpr const char* VertexShader = R"(
uniform vec4 view;  // scale, then shift
uniform int layerOfPage[MostFiles];
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 overlay;
layout(location = 4) in float dissolve;
layout(location = 5) in uint page;
layout(location = 6) in vec2 glowAndPattern;

out vec2 fragmentPosition;
out vec3 fragmentUv;
out vec4 fragmentColor;
out vec4 fragmentOverlay;
out float fragmentDissolve;
flat out uint fragmentPage;
flat out vec2 fragmentGlowAndPattern;

void main() {
  gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
  fragmentPosition = position;
  fragmentPage = page;
  fragmentUv = vec3(uv, page < FirstPainted ? float(layerOfPage[page % MostFiles]) : float(page & 0xffu));
  fragmentColor = vec4(color.rgb * color.a, color.a);
  fragmentOverlay = overlay;
  fragmentDissolve = dissolve;
  fragmentGlowAndPattern = glowAndPattern;
}
)";

// For file pages the mip level is log2 of the texels per pixel, taken from the less squeezed
// direction: 4 across and 1 along gives level 0, 4 in both gives 0.5 * log2(16) = 2. Painted pages
// have one channel, spread over all four. Overlay and glowing edge are multiplied by the pixel's
// alpha to stay premultiplied. Noise stays below 1, so the factor 1.04 clears every pixel when
// dissolve reaches 1. Glow lowers the alpha that is written but not the colour, which makes
// blending add light.
constexpr const char* FragmentShader = R"(
precision highp sampler2DArray;
uniform sampler2DArray files;
uniform sampler2DArray painted;
uniform sampler2DArray colored;
uniform float saturation;

in vec2 fragmentPosition;
in vec3 fragmentUv;
in vec4 fragmentColor;
in vec4 fragmentOverlay;
in float fragmentDissolve;
flat in uint fragmentPage;
flat in vec2 fragmentGlowAndPattern;
out vec4 result;

float Hash(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }

float Noise(vec2 place) {
  vec2 cell = floor(place), inside = fract(place);
  inside = inside * inside * (3.0 - 2.0 * inside);
  return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), inside.x),
             mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1, 1)), inside.x), inside.y);
}

// Rows of diamonds that grow until they meet.
float Diamonds(vec2 place) {
  vec2 inside = abs(fract(place) - 0.5);
  return inside.x + inside.y;
}

// The page is the same all over a triangle, so neighbouring pixels take the same branch.
vec4 Sample() {
  if (fragmentPage == Flat) return vec4(1);
  if (fragmentPage == Colored) return textureLod(colored, fragmentUv, 0.0);
  if (fragmentPage >= FirstPainted) return textureLod(painted, fragmentUv, 0.0).rrrr;
  // What is squeezed in one direction only, such as the edges of frames, stays as sharp as in the other.
  vec2 right = dFdx(fragmentUv.xy) * PageSize, up = dFdy(fragmentUv.xy) * PageSize;
  float across = dot(right, right), along = dot(up, up), least = min(across, along);
  return textureLod(files, fragmentUv, 0.5 * log2(max(least > 0.0 ? least : max(across, along), 1.0)));
}

void main() {
  vec4 color = Sample() * fragmentColor;
  color.rgb = mix(color.rgb, fragmentOverlay.rgb * color.a, fragmentOverlay.a);

  if (fragmentDissolve > 0.0) {
    if (fragmentGlowAndPattern.y > 0.0) {
      float left = Diamonds(fragmentPosition * 1.6) - fragmentDissolve;
      color *= smoothstep(-0.02, 0.02, left);
    } else {
      vec2 place = fragmentUv.xy * PageSize / 7.0;
      float left = Noise(place) * 0.65 + Noise(place * 2.3) * 0.35 - fragmentDissolve * 1.04;
      if (left < 0.0) color = vec4(0);
      // The edge that dissolves next glows.
      color.rgb = mix(vec3(1.0, 0.85, 0.5) * color.a, color.rgb, smoothstep(0.03, 0.1, left));
    }
  }
  color.rgb = mix(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.rgb, saturation);
  result = vec4(color.rgb, color.a * (1.0 - fragmentGlowAndPattern.x));
}
)";

}  // namespace kestrune
