#pragma once
#include <vector>

// The storages of the game tables, as plain numbers: DataFileItem. They are listed in storages.inc.
enum : int {
  DataFileNull = -1,  // no storage
#define STORAGE(name, number, file, keyType, alternative) name = number,
#include "Enum/storages.inc"
#undef STORAGE
  DATA_FILE_COUNT = 300,
};

struct DataFileRow {
  int storage;
  const char* file;  // "SenateData.bin"
  int keyType;       // enDateKeyType_oneKey ...
  int alternative;   // answers in place of the storage on servers that play by the new tables; or DataFileNull
};

// What the game loads before the login, in this order.
extern const std::vector<DataFileRow> g_loadData;
