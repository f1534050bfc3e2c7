/*
 * Enciphers the JSON with the key and vector of DeEncode and adds it to LocalDatabase under its
 * name.
 */
#include "tests/support/tables.h"

#include "core/de_encode.h"
#include "core/local_database.h"

void addTable(const std::string& name, const std::string& json) {
    LocalDatabase::AddTable(name, DeEncode::EncryptString(json, DeEncode::cryptKey, DeEncode::cryptIV));
}
