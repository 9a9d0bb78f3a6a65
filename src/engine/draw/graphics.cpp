/*
 * Paints textured quads with OpenGL ES 2 and a single shader program. Open creates the context and
 * sets what the other calls rely on: the program, the triangle buffer, blending, the scissor test
 * and the vertex arrays. After that, Start selects a part of the window, Clip limits it, and
 * Quads::Paint draws corners that Quads::Write has stored. Buffers are lost with their context, so
 * Quads remembers the window number for which it made its buffer.
 */
#include "engine/draw/graphics.h"

#include <EGL/egl.h>
#include <GLES2/gl2.h>
#include <SDL.h>

#include <algorithm>
#include <cstddef>
#include <stdexcept>
#include <string>

namespace {

// Turns pixels from the upper left into OpenGL's range of -1 to 1, with y upwards. In a part 800
// wide, halfSize.x is 400, and at.x = 600 becomes 0.5.
constexpr const char* kPlace = R"(
attribute vec2 at, from;
attribute vec4 color;
uniform vec2 halfSize;
varying vec2 texel;
varying vec4 shade;
void main() {
    gl_Position = vec4(at.x / halfSize.x - 1.0, 1.0 - at.y / halfSize.y, 0.0, 1.0);
    texel = from;
    shade = color;
})";
// Multiplies the picture by the corner colour, so a white picture gives the plain colour.
constexpr const char* kShade = R"(
precision highp float;
uniform sampler2D picture;
varying vec2 texel;
varying vec4 shade;
void main() { gl_FragColor = texture2D(picture, texel) * shade; })";

enum Attribute { kAt, kFrom, kColor };
// The most quads to paint in one call, because their corners are counted in 16 bits.
constexpr int kMostAtOnce = 1 << 14;

// Errors aren't checked here: a shader that doesn't compile makes linking fail, and Link checks
// that.
unsigned Compile(unsigned kind, const char* source) {
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    return shader;
}

unsigned Link() {
    const unsigned program = glCreateProgram();
    glAttachShader(program, Compile(GL_VERTEX_SHADER, kPlace));
    glAttachShader(program, Compile(GL_FRAGMENT_SHADER, kShade));
    // These numbers take effect only at linking, so they must be set before glLinkProgram.
    glBindAttribLocation(program, kAt, "at");
    glBindAttribLocation(program, kFrom, "from");
    glBindAttribLocation(program, kColor, "color");
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("the graphics driver does not take our shaders");
    return program;
}

// Gives the graphics card the corner numbers of `kMostAtOnce` quads, as two triangles each.
void BindTriangles() {
    std::vector<uint16_t> corners;
    corners.reserve(kMostAtOnce * 6);
    // Quad 1 gets the corners 4, 5, 6, 4, 6, 7. The last corner of the last quad is 16383 * 4 + 3
    // = 65535, the highest number that 16 bits hold.
    for (int quad = 0; quad < kMostAtOnce; ++quad)
        for (int corner : {0, 1, 2, 0, 2, 3}) corners.push_back(static_cast<uint16_t>(quad * 4 + corner));
    unsigned buffer = 0;
    glGenBuffers(1, &buffer);
    // The buffer stays bound, because glDrawElements in Paint reads its corner numbers from it.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(uint16_t)), corners.data(),
                 GL_STATIC_DRAW);
}

// While a buffer is bound, OpenGL takes the pointer argument as an offset in bytes.
const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

}  // namespace

void Graphics::Open(SDL_Window* window) {
    context_ = SDL_GL_CreateContext(window);
    if (!context_) throw std::runtime_error(std::string("no drawing: ") + SDL_GetError());
    // Counts up only and not down in Close, so a later window never gets an earlier one's number.
    ++windows_;
    const unsigned program = Link();
    glUseProgram(program);
    half_ = static_cast<unsigned>(glGetUniformLocation(program, "halfSize"));
    BindTriangles();
    const unsigned white = 0xFFFFFFFF;
    white_ = NewPicture(1, 1, &white);
    glClearColor(0, 0, 0, 1);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    // Alpha has its own factors so that an opaque window stays opaque: painting with alpha 0.5
    // gives 0.5 + 0.5 * 1 = 1.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (unsigned attribute : {kAt, kFrom, kColor}) glEnableVertexAttribArray(attribute);
}

void Graphics::Close() {
    SDL_GL_DeleteContext(context_);
    // From here on Window() returns 0, so Quads destroyed later don't call OpenGL without a
    // context.
    context_ = nullptr;
}

bool Graphics::KeepPicture() {
    // By default, EGL leaves the content of the buffer undefined after it has been shown.
    return eglSurfaceAttrib(eglGetCurrentDisplay(), eglGetCurrentSurface(EGL_DRAW), EGL_SWAP_BEHAVIOR,
                            EGL_BUFFER_PRESERVED);
}

unsigned Graphics::NewPicture(int width, int height, const void* pixels) {
    unsigned picture = 0;
    glGenTextures(1, &picture);
    glBindTexture(GL_TEXTURE_2D, picture);
    for (unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (unsigned edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
    while (glGetError() != GL_NO_ERROR) continue;
    // Older errors have just been cleared, so an error after this call comes from it, for example
    // when memory runs out.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    if (glGetError() == GL_NO_ERROR) return picture;
    FreePicture(picture);
    return 0;
}

// The rows in `pixels` must follow each other without gaps, place.w * 4 bytes each.
void Graphics::WritePicture(unsigned picture, const SDL_Rect& place, const void* pixels) {
    glBindTexture(GL_TEXTURE_2D, picture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, place.x, place.y, place.w, place.h, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void Graphics::FreePicture(unsigned picture) { glDeleteTextures(1, &picture); }

void Graphics::Start(const SDL_Rect& part) {
    // Clip and ReadBack count from this part, so Start must come before them.
    part_ = part;
    glViewport(part.x, part.y, part.w, part.h);
    glUniform2f(static_cast<int>(half_), part.w / 2.f, part.h / 2.f);
}

void Graphics::Clip(const SDL_Rect& inside) {
    // OpenGL counts from below. In a part at y = 100 with height 600, a box at y = 50 with height
    // 200 starts at 100 + 600 - 50 - 200 = 450.
    glScissor(part_.x + inside.x, part_.y + part_.h - inside.y - inside.h, inside.w, inside.h);
}

void Graphics::Clear() { glClear(GL_COLOR_BUFFER_BIT); }

void Graphics::ReadBack(void* pixels) {
    auto* row = static_cast<char*>(pixels);
    // OpenGL returns the lowest row first, so the rows are read one by one from the top. `pixels`
    // needs room for part_.w * part_.h * 4 bytes.
    for (int y = part_.h - 1; y >= 0; --y, row += part_.w * 4)
        glReadPixels(part_.x, part_.y + y, part_.w, 1, GL_RGBA, GL_UNSIGNED_BYTE, row);
}

Quads::~Quads() {
    // In another window's context, the same number could belong to a different buffer.
    if (buffer_ && window_ == Graphics::Window()) glDeleteBuffers(1, &buffer_);
}

void Quads::Write(const std::vector<SDL_Vertex>& corners) {
    // Makes a buffer at the first call and again after a change of window. Otherwise the old
    // buffer gets new content.
    if (window_ != Graphics::Window()) glGenBuffers(1, &buffer_);
    window_ = Graphics::Window();
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(SDL_Vertex)), corners.data(),
                 GL_DYNAMIC_DRAW);
}

void Quads::Paint(unsigned picture, int first, int count) const {
    constexpr int stride = sizeof(SDL_Vertex);
    glBindTexture(GL_TEXTURE_2D, picture);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    // `first` and `count` are in quads. 20000 quads are painted as 16384 and then 3616.
    for (; count > 0; first += kMostAtOnce, count -= kMostAtOnce) {
        // The corner numbers begin at 0 in every call, so the start of the data moves instead. The
        // product is made in size_t, where it doesn't overflow an int.
        const size_t from = size_t{4} * first * stride;
        glVertexAttribPointer(kAt, 2, GL_FLOAT, GL_FALSE, stride, Offset(from + offsetof(SDL_Vertex, position)));
        glVertexAttribPointer(kFrom, 2, GL_FLOAT, GL_FALSE, stride, Offset(from + offsetof(SDL_Vertex, tex_coord)));
        // GL_TRUE turns the colour bytes 0 to 255 into 0 to 1 for the shader.
        glVertexAttribPointer(kColor, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, Offset(from + offsetof(SDL_Vertex, color)));
        glDrawElements(GL_TRIANGLES, std::min(count, kMostAtOnce) * 6, GL_UNSIGNED_SHORT, nullptr);
    }
}
