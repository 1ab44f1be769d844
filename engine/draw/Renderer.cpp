/*
 * Turns the triangles of painters into OpenGL ES draw calls, with a single program and one vertex
 * array that the constructor leaves bound. A frame starts with Begin, which uploads the changed
 * rows of painted pages and clears the screen. Each Draw then asks for the file pages that its
 * vertices use and sends vertices and indices in one call, and ReadScreen copies the picture back.
 * File, painted and coloured pages are read from texture units 0, 1 and 2. All of it needs the
 * OpenGL context to be current.
 */
#include "engine/draw/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>
#include <stdexcept>
#include <string>

#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Png.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shader.h"

namespace kestrune {

namespace {

// Compiling and linking tell in the same way how they went.
template <typename GetValue, typename GetText>
void RequireSuccess(unsigned made, unsigned step, GetValue getValue, GetText getText) {
  int succeeded = 0;
  getValue(made, step, &succeeded);
  if (succeeded) return;
  std::string text(2000, '\0');
  int length = 0;
  getText(made, int(text.size()), &length, text.data());
  throw std::runtime_error("shader: " + text.substr(0, std::size_t(length)));
}

// The head goes first because #version must open the source; OpenGL joins the two strings. Throws
// with the compiler's text on failure.
unsigned Compile(unsigned kind, const char* source) {
  const unsigned shader = glCreateShader(kind);
  const std::string head = ShaderHead();
  const char* const parts[] = {head.c_str(), source};
  glShaderSource(shader, 2, parts, nullptr);
  glCompileShader(shader);
  RequireSuccess(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
  return shader;
}

// Records the layout in the bound vertex array for the bound GL_ARRAY_BUFFER, so both must be
// bound before. The places are the layout locations in the vertex shader.
void DescribeVertex() {
  const auto member = [](unsigned place, int count, unsigned type, bool normalized, std::size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, normalized, sizeof(Vertex), reinterpret_cast<void*>(offset));
  };
  member(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
  member(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
  member(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
  member(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, overlay));
  member(4, 1, GL_FLOAT, false, offsetof(Vertex, dissolve));
  glEnableVertexAttribArray(5);
  glVertexAttribIPointer(5, 1, GL_UNSIGNED_SHORT, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, page)));
  member(6, 2, GL_UNSIGNED_BYTE, true, offsetof(Vertex, glow));
}

}  // namespace

Renderer::Renderer() {
  program = glCreateProgram();
  for (const unsigned shader : {Compile(GL_VERTEX_SHADER, VertexShader), Compile(GL_FRAGMENT_SHADER, FragmentShader)}) {
    glAttachShader(program, shader);
    // An attached shader is merely marked here and goes away together with the program.
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  RequireSuccess(program, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
  glUseProgram(program);
  viewPlace = glGetUniformLocation(program, "view");
  saturationPlace = glGetUniformLocation(program, "saturation");
  // These units must agree with the ones that Begin passes to Send.
  glUniform1i(glGetUniformLocation(program, "files"), 0);
  glUniform1i(glGetUniformLocation(program, "painted"), 1);
  glUniform1i(glGetUniformLocation(program, "colored"), 2);
  layersPlace = glGetUniformLocation(program, "layerOfPage");

  glGenVertexArrays(1, &vertexArray);
  glBindVertexArray(vertexArray);
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  // The index buffer's binding belongs to the vertex array, which therefore has to be bound first.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  DescribeVertex();
  glEnable(GL_BLEND);
  // Colours come multiplied by alpha already. A pixel with colour but alpha 0 adds its light to
  // what is behind it, which is how glow works.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

Renderer::~Renderer() {
  // A stack that was never sent has texture 0, which OpenGL ignores.
  for (const Stack& stack : {painted, colored}) glDeleteTextures(1, &stack.texture);
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteProgram(program);
}

void Renderer::Begin(Color background) {
  // Pages are uploaded after all painting, so that glyphs painted for this frame are on the card
  // before the first Draw.
  LoadAhead();
  Send(painted, 1, Pages::AllPainted());
  Send(colored, 2, {&Pages::ColoredPage(), 1});
  const Vec2 size = Screen::Size();
  glViewport(0, 0, int(size.x), int(size.y));
  glClearColor(background.r, background.g, background.b, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  Screen::drawCalls = 0;
}

void Renderer::Draw(const Painter& painter, const Rectangle& view, float saturation) {
  if (painter.Triangles().empty()) return;
  PageCache::PageSet pages;
  const std::size_t filePages = Pages::Files().size();
  // Painted, coloured and flat pages have numbers beyond the file pages and need no loading here.
  for (const Vertex& vertex : painter.Vertices())
    if (vertex.page < filePages) pages[vertex.page] = true;
  files.Require(pages);
  glUniform1iv(layersPlace, Pages::MostFiles, files.LayerOfPage().data());
  const Vec2 scale{2 / view.Size().x, 2 / view.Size().y}, center = view.Center();
  // Maps the view to -1..1. A view from 0 to 10 has scale 0.2 and centre 5, so the shift is -1: 0
  // lands on -1 and 10 on 1.
  glUniform4f(viewPlace, scale.x, scale.y, -center.x * scale.x, -center.y * scale.y);
  glUniform1f(saturationPlace, saturation);
  const auto send = [](unsigned kind, const auto& list) {
    glBufferData(kind, GLsizeiptr(list.size() * sizeof(list[0])), list.data(), GL_STREAM_DRAW);
  };
  send(GL_ARRAY_BUFFER, painter.Vertices());
  send(GL_ELEMENT_ARRAY_BUFFER, painter.Triangles());
  glDrawElements(GL_TRIANGLES, int(painter.Triangles().size()), GL_UNSIGNED_INT, nullptr);
  ++Screen::drawCalls;
}

Pixels Renderer::ReadScreen() const {
  const Vec2 size = Screen::Size();
  Pixels pixels{int(size.x), int(size.y), {}};
  pixels.colors.resize(std::size_t(pixels.width) * pixels.height);
  glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.colors.data());
  // OpenGL delivers the bottom row first while Pixels starts at the top, so rows trade places;
  // with an odd height the middle one stays.
  for (int y = 0; y < pixels.height / 2; ++y)
    std::swap_ranges(pixels.colors.begin() + y * pixels.width, pixels.colors.begin() + (y + 1) * pixels.width,
                     pixels.colors.end() - (y + 1) * pixels.width);
  // The picture becomes opaque whatever alpha the framebuffer holds.
  for (std::uint32_t& color : pixels.colors) color |= 0xff000000;
  return pixels;
}

void Renderer::Send(Stack& stack, int unit, std::span<Pages::Painted> pages) {
  if (pages.empty() || pages.front().bytes.empty()) return;
  const int size = pages.front().size, channels = pages.front().channels;
  // The texture is bound only when it is made and stays bound to this unit. Code that binds
  // another texture array here would receive the uploads below.
  glActiveTexture(GL_TEXTURE0 + unsigned(unit));
  // Storage from glTexStorage3D cannot grow, so more pages need a new texture.
  if (pages.size() > stack.count) {
    glDeleteTextures(1, &stack.texture);
    glGenTextures(1, &stack.texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, stack.texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, channels == 1 ? GL_R8 : GL_RGBA8, size, size, int(pages.size()));
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    stack.count = pages.size();
    stack.bytes = pages.size() * pages.front().bytes.size();
    // The new texture is empty, so every page has to be sent whole from its copy in memory.
    for (Pages::Painted& page : pages) page.firstDirtyRow = 0, page.endDirtyRow = size;
  }
  for (int layer = 0; Pages::Painted & page : pages) {
    if (page.firstDirtyRow != page.endDirtyRow)
      glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, page.firstDirtyRow, layer, size, page.endDirtyRow - page.firstDirtyRow,
                      1, channels == 1 ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                      &page.bytes[std::size_t(page.firstDirtyRow * size * channels)]);
    // Equal rows mean that nothing has changed since the last upload.
    page.firstDirtyRow = page.endDirtyRow = 0;
    ++layer;
  }
}

}  // namespace kestrune
