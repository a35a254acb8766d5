#pragma once
#include <vector>

// The IDs of the game tables, such as DataFileItem. storages.inc lists them.
enum : int {
  DataFileNull = -1,  // no table
#define STORAGE(name, number, file, keyType, alternative) name = number,
#include "Enum/storages.inc"
#undef STORAGE
  DATA_FILE_COUNT = 300,
};

struct DataFileRow {
  int storage;
  const char* file;  // "SenateData.bin"
  int keyType;       // enDateKeyType_oneKey ...
  int alternative;   // the table that replaces this one on servers with the new rules; DataFileNull for none
};

// The tables that the game loads before the login, in this order.
extern const std::vector<DataFileRow> g_loadData;
