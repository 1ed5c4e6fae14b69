/*
 * Keeps layered textures in OpenGL and builds shader programs. The calls need a current context,
 * and they leave their texture bound, so drawing code must bind its own again.
 */
#include "engine/render/gpu/texture.h"

#include <epoxy/gl.h>

#include <stdexcept>

#include "engine/render/gpu/sketch.h"

namespace gpu {
namespace {

// The storage can't be resized later, which is why growing needs a new texture. It has a single
// mip level, so the default minifying filter, which expects more, has to be replaced.
unsigned Make(int width, int height, int layers) {
  unsigned id;
  glGenTextures(1, &id);
  glBindTexture(GL_TEXTURE_2D_ARRAY, id);
  glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, width, height, layers);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return id;
}

unsigned Compile(const std::string& name, GLenum kind, const std::string& text) {
  const unsigned shader = glCreateShader(kind);
  const char* start = text.c_str();
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  int good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (!good) {
    char words[2000] = "";
    glGetShaderInfoLog(shader, sizeof words, nullptr, words);
    throw std::runtime_error("the shader '" + name + "' does not compile: " + words);
  }
  return shader;
}

}   // namespace

Texture::Texture(int width, int height, int layers) : width(width), height(height), layers(layers), id(Make(width, height, layers)) {
  Sketch::TextureChanged();   // its id may have been another's
}

Texture::~Texture() { glDeleteTextures(1, &id); }

void Texture::Write(int x, int y, int layer, const Bitmap& bitmap) {
  glBindTexture(GL_TEXTURE_2D_ARRAY, id);
  glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, layer, bitmap.width, bitmap.height, 1, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
}

void Texture::AddLayers(int count) {
  // Make leaves the larger texture bound, so the copies below write into it while reading the old
  // one through the framebuffer. The added layers hold nothing defined until they are written.
  const unsigned larger = Make(width, height, layers + count);
  int before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  unsigned frame;
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  for (int layer = 0; layer < layers; layer++) {
    glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, id, 0, layer);
    glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, layer, 0, 0, width, height);
  }
  // Both the read and the draw target get the framebuffer that was bound for drawing before.
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(before));
  glDeleteFramebuffers(1, &frame);
  glDeleteTextures(1, &id);
  // The id changes here, so one fetched earlier through Id() no longer names a texture.
  id = larger;
  layers += count;
}

unsigned CompileProgram(const std::string& name, const std::string& vertex, const std::string& fragment) {
  const unsigned program = glCreateProgram();
  for (const unsigned shader : {Compile(name, GL_VERTEX_SHADER, vertex), Compile(name, GL_FRAGMENT_SHADER, fragment)}) {
    glAttachShader(program, shader);
    // An attached shader is only marked by this and goes away together with the program.
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  int good = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &good);
  if (!good) {
    char words[2000] = "";
    glGetProgramInfoLog(program, sizeof words, nullptr, words);
    throw std::runtime_error("the shader '" + name + "' does not link: " + words);
  }
  // The program belongs to the caller, who has to delete it.
  return program;
}

}   // namespace gpu
