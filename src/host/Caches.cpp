/*
 * Writes one note per cache call, made of the call's name and at most its main arguments; the
 * functions for images and sprite sheets load and free nothing. Each manager is a single object
 * that its GetInstance creates on first use and then shares.
 */
#include "host/Caches.h"

#include "host/Log.h"
#include "host/OldSprite.h"

namespace zgame {
namespace {
void NoteCall(std::string_view what, std::string_view about) { Note(std::string(what) + " " + std::string(about)); }
}  // namespace

void AddImage(std::string_view image) { NoteCall("addImage", image); }
void RemoveImage(std::string_view image) { NoteCall("removeImage", image); }
void AddSpriteFrames(std::string_view sheet) { NoteCall("addSpriteFrames", sheet); }
void RemoveSpriteFrames(std::string_view sheet) { NoteCall("removeSpriteFrames", sheet); }

CTexturePoolManager& CTexturePoolManager::GetInstance() {
  static CTexturePoolManager manager;
  return manager;
}
// Only the file reaches the note; the category, the pool and the keep flag are ignored.
void CTexturePoolManager::addItemToPool(int, std::string_view file, int, bool) { NoteCall("addItemToPool", file); }
void CTexturePoolManager::clearPoolByType(int category, int pool) {
  // The category comes first: category 2 and pool 5 give "clearPoolByType 2 5".
  NoteCall("clearPoolByType", std::to_string(category) + " " + std::to_string(pool));
}

CZGGLProgramManager& CZGGLProgramManager::GetInstance() {
  static CZGGLProgramManager manager;
  return manager;
}
// Notes the program's name but neither of its two shader files.
void CZGGLProgramManager::AddZGGLProgram(std::string_view, std::string_view, std::string_view name) {
  NoteCall("AddZGGLProgram", name);
}

COldSpriteManager& COldSpriteManager::GetInstance() {
  static COldSpriteManager manager;
  return manager;
}
void COldSpriteManager::removeUnusedOldSprite() { Note("removeUnusedOldSprite"); }
void COldSpriteManager::AddDefaultOldSprite(std::string_view file) { NoteCall("AddDefaultOldSprite", file); }
void COldSpriteManager::DeleteDefautOldSprite(std::string_view file) { NoteCall("DeleteDefautOldSprite", file); }

}  // namespace zgame
