#pragma once
#include <string_view>

// The caches of the native host: images, sprite sheets, animated sprites and shaders. Here, each call only leaves a note.
namespace zgame {

void AddImage(std::string_view image);
void RemoveImage(std::string_view image);
void AddSpriteFrames(std::string_view sheet);
void RemoveSpriteFrames(std::string_view sheet);

class CTexturePoolManager {
 public:
  static CTexturePoolManager& GetInstance();
  void addItemToPool(int category, std::string_view file, int pool, bool keep);
  void clearPoolByType(int category, int pool);
};

class CZGGLProgramManager {
 public:
  static CZGGLProgramManager& GetInstance();
  void AddZGGLProgram(std::string_view vertexFile, std::string_view fragmentFile, std::string_view name);
};

}  // namespace zgame
