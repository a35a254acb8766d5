/*
 * Collects the tables of storages.inc once, during static initialization, keeping the order of
 * that list.
 */
#include "Enum/DataFile.h"

#include "Enum/DataKey.h"

namespace {
std::vector<DataFileRow> LoadList() {
  using namespace zgame;
  std::vector<DataFileRow> rows;
  auto add = [&](const DataFileRow& row) {
    // A table with an empty file name keeps its ID but gets no row.
    if (*row.file) rows.push_back(row);
  };
#define STORAGE(name, number, file, keyType, alternative) add({name, file, keyType, alternative});
#include "Enum/storages.inc"
#undef STORAGE
  return rows;
}
}  // namespace

const std::vector<DataFileRow> g_loadData = LoadList();
