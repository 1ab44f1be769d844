#include "engine/draw/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>
#include <deque>
#include <future>
#include <stdexcept>
#include <string>

#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Png.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shader.h"

namespace kestrune {

namespace {

// Sprites that are drawn much smaller stay calm with smaller copies of the pages. The gaps between them allow two.
constexpr int FileLevels = 3;

unsigned Compile(unsigned kind, const char* source) {
  const unsigned shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  int succeeded = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &succeeded);
  if (succeeded) return shader;
  std::string text(2000, '\0');
  int length = 0;
  glGetShaderInfoLog(shader, int(text.size()), &length, text.data());
  throw std::runtime_error("shader: " + text.substr(0, std::size_t(length)));
}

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
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  glUseProgram(program);
  viewPlace = glGetUniformLocation(program, "view");
  saturationPlace = glGetUniformLocation(program, "saturation");
  glUniform1i(glGetUniformLocation(program, "files"), 0);
  glUniform1i(glGetUniformLocation(program, "painted"), 1);

  glGenVertexArrays(1, &vertexArray);
  glBindVertexArray(vertexArray);
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  DescribeVertex();
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  // This card has seen nothing yet.
  for (Pages::Painted& page : Pages::AllPainted()) page.firstDirtyRow = 0, page.endDirtyRow = Pages::Size;
}

Renderer::~Renderer() {
  for (const Stack& stack : {files, painted}) glDeleteTextures(1, &stack.texture);
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteProgram(program);
}

void Renderer::Begin(Color background) {
  SendPages();
  const Vec2 size = Screen::Size();
  glViewport(0, 0, int(size.x), int(size.y));
  glClearColor(background.r, background.g, background.b, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  Screen::drawCalls = 0;
}

void Renderer::Draw(const Painter& painter, const Rectangle& view, float saturation) {
  if (painter.Triangles().empty()) return;
  // What was painted while the batch was gathered.
  SendPages();
  const Vec2 scale{2 / view.Size().x, 2 / view.Size().y}, center = view.Center();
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
  for (int y = 0; y < pixels.height / 2; ++y)
    std::swap_ranges(pixels.colors.begin() + y * pixels.width, pixels.colors.begin() + (y + 1) * pixels.width,
                     pixels.colors.end() - (y + 1) * pixels.width);
  for (std::uint32_t& color : pixels.colors) color |= 0xff000000;
  return pixels;
}

void Renderer::Grow(Stack& stack, int count, int levels) {
  unsigned texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
  glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, Pages::Size, Pages::Size, count);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
  if (stack.count > 0) {
    unsigned frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    for (int layer = 0; layer < stack.count; ++layer) {
      glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, stack.texture, 0, layer);
      glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, layer, 0, 0, Pages::Size, Pages::Size);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &stack.texture);
  }
  stack.texture = texture;
}

void Renderer::SendPages() {
  const auto send = [](int layer, int firstRow, int width, int height, const std::uint32_t* pixels) {
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, firstRow, layer, width, height, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  };

  glActiveTexture(GL_TEXTURE0);
  if (const int count = int(Pages::Files().size()); count > files.count) {
    Grow(files, count, FileLevels);
    // Only a few are unpacked ahead: all of them at once would double the memory that the game needs.
    constexpr std::size_t MostAtOnce = 3;
    std::deque<std::future<Pixels>> pictures;
    for (int next = files.count; files.count < count;) {
      while (next < count && pictures.size() < MostAtOnce)
        pictures.push_back(std::async(std::launch::async, [path = Pages::Files()[std::size_t(next++)]] {
          Pixels pixels = ReadPng(path);
          pixels.Premultiply();
          return pixels;
        }));
      const Pixels pixels = pictures.front().get();
      pictures.pop_front();
      if (pixels.width <= Pages::Size && pixels.height <= Pages::Size)
        send(files.count, 0, pixels.width, pixels.height, pixels.colors.data());
      ++files.count;
    }
    glGenerateMipmap(GL_TEXTURE_2D_ARRAY);
  }

  glActiveTexture(GL_TEXTURE1);
  auto& pages = Pages::AllPainted();
  if (const int count = int(pages.size()); count > painted.count) {
    Grow(painted, count, 1);
    painted.count = count;
  }
  for (std::size_t i = 0; i < pages.size(); ++i) {
    Pages::Painted& page = pages[i];
    if (page.firstDirtyRow == page.endDirtyRow) continue;
    send(int(i), page.firstDirtyRow, Pages::Size, page.endDirtyRow - page.firstDirtyRow,
         page.pixels.data() + page.firstDirtyRow * Pages::Size);
    page.firstDirtyRow = page.endDirtyRow = 0;
  }
}

}  // namespace kestrune
