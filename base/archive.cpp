#include "base/archive.h"

#include <zip.h>
#include <zlib.h>

#include <algorithm>
#include <deque>

#include "base/files.h"
#include "base/old_zip.h"
#include "base/text.h"

// ---- zlib streams ----

std::optional<Bytes> inflate_bytes(ByteView packed, size_t most) {
    z_stream stream{};
    if (packed.size() > UINT32_MAX || inflateInit(&stream) != Z_OK) return std::nullopt;
    stream.next_in = const_cast<Bytef *>(packed.data());
    stream.avail_in = uInt(packed.size());
    most = std::min(most, SIZE_MAX - 1);
    Bytes bytes;
    int state = Z_OK;
    while (state == Z_OK && bytes.size() <= most) {
        const size_t before = bytes.size();
        const size_t room = std::min<size_t>(std::max<size_t>(before, 16384), most + 1 - before);
        bytes.resize(before + room);
        stream.next_out = &bytes[before];
        stream.avail_out = uInt(std::min<size_t>(room, UINT32_MAX));
        const size_t offered = stream.avail_out;
        state = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(before + offered - stream.avail_out);
    }
    inflateEnd(&stream);
    if (state != Z_STREAM_END || bytes.size() > most) return std::nullopt;
    return bytes;
}

Bytes deflate_bytes(ByteView bytes) {
    uLongf size = compressBound(uLong(bytes.size()));
    Bytes packed(size);
    compress2(packed.data(), &size, bytes.data(), uLong(bytes.size()), Z_DEFAULT_COMPRESSION);
    packed.resize(size);
    return packed;
}

// ---- reading a ZIP ----

std::string ZipEntry::path() const {
    std::vector<std::string> parts = split(name.find(":/") == 1 ? name.substr(2) : name, '/');
    std::erase(parts, ".");
    parts.erase(parts.begin(), std::ranges::find_if(parts, [](const std::string &part) { return !part.empty(); }));
    return join(parts, "/");
}

struct ZipReader::Impl {
    Bytes bytes;
    zip_t *archive = nullptr;

    ~Impl() { close(); }
    void close() {
        if (archive) zip_discard(archive);
        archive = nullptr;
    }
    bool open(zip_source_t *source, zip_error_t &wrong) {
        archive = source ? zip_open_from_source(source, ZIP_RDONLY, &wrong) : nullptr;
        if (!archive && source) zip_source_free(source);
        return archive != nullptr;
    }
};

ZipReader::ZipReader() : impl(std::make_unique<Impl>()) {}
ZipReader::~ZipReader() = default;

constexpr uint64_t LOCATOR = 20;  // bytes before an end record, which tell where the ZIP64 record is

static Bytes read_at(zip_source_t *file, uint64_t at, uint64_t size) {  // empty when the file ends before
    Bytes bytes(size);
    const bool whole = zip_source_seek(file, zip_int64_t(at), SEEK_SET) == 0 &&
                       zip_source_read(file, bytes.data(), size) == zip_int64_t(size);
    return whole ? bytes : Bytes();
}

// The size of the directory that an end record tells. For many or large files it stands in a ZIP64 record of its own, and
// the library believes that one wherever there is one. UINT64_MAX: there is none at that place, as in an archive within this
// one, which counts from its own start.
static uint64_t directory_size(zip_source_t *file, ByteView tail, size_t end_record) {
    if (end_record < LOCATOR || long_at(tail, end_record - LOCATOR) != 0x07064B50)
        return long_at(tail, end_record + 12);
    const Bytes record = read_at(file, ByteReader(tail, end_record - LOCATOR + 8).u64(), 56);
    return !record.empty() && long_at(record, 0) == 0x06064B50 ? ByteReader(record, 40).u64() : UINT64_MAX;
}

// The library would take in a directory of any size, and one for each end record: it is asked for them only when the end of
// the archive tells modest ones.
static bool modest_directory(zip_source_t *file, uint64_t size, std::string *error) {
    constexpr uint64_t END_RECORD = 22, MOST = 32u << 20;
    constexpr uint64_t LONGEST_COMMENT = 65536;  // a byte more than there can be, for the library looks as far
    const uint64_t length = std::min(size, LOCATOR + END_RECORD + LONGEST_COMMENT);
    const Bytes tail = read_at(file, size - length, length);
    if (tail.size() != length) return fail(error, "it can't be read");
    uint64_t room = MOST;
    bool complete = false;
    for (size_t at = 0; at + END_RECORD <= tail.size(); ++at) {  // a comment may hold more such records
        if (long_at(tail, at) != 0x06054B50) continue;
        const uint64_t directory = directory_size(file, tail, at);
        if (directory > size) continue;  // no end of this archive
        if (directory > room) return fail(error, "it holds too many files");
        room -= directory;
        complete = true;
    }
    return complete || fail(error, "it is damaged or incomplete");
}

// Large archives are common where players keep their files, so only the directory and the entries asked for are read. The
// library does it itself: Windows' plain file functions end at 2 GB.
bool ZipReader::open(const std::string &path, std::string *error, size_t most_entries) {
    const auto entry = file_entry(path);
    if (!entry || !entry->regular) return fail(error, entry ? "it is no plain file" : "there is no such file");
    zip_source_t *const file = zip_source_file_create(path.c_str(), 0, -1, nullptr);
    const bool opened = file && zip_source_open(file) == 0;
    const bool modest = opened ? modest_directory(file, entry->size, error) : fail(error, "it can't be opened");
    if (opened) zip_source_close(file);
    if (modest) return open_source(file, error, most_entries);
    zip_source_free(file);
    return false;
}

bool ZipReader::open_bytes(Bytes bytes, std::string *error, size_t most_entries) {
    impl->close();
    impl->bytes = std::move(bytes);
    return open_source(zip_source_buffer_create(impl->bytes.data(), impl->bytes.size(), 0, nullptr), error,
                       most_entries);
}

bool ZipReader::open_source(zip_source *source, std::string *error, size_t most_entries) {
    list.clear();
    impl->close();
    zip_error_t wrong;
    zip_error_init(&wrong);
    const bool opened = impl->open(source, wrong);
    const std::string why = opened   ? ""
                            : source ? text_format("it can't be read (%s)", zip_error_strerror(&wrong))
                                     : "not enough memory";
    zip_error_fini(&wrong);
    if (!opened) return fail(error, why);

    const zip_int64_t count = zip_get_num_entries(impl->archive, 0);
    if (uint64_t(count) > most_entries) {
        impl->close();
        return fail(error, text_format("it has %d entries, more than %d", count, most_entries));
    }
    for (zip_int64_t i = 0; i < count; ++i) {
        zip_stat_t found;
        ZipEntry entry;
        if (zip_stat_index(impl->archive, zip_uint64_t(i), 0, &found) == 0) {
            if (found.valid & ZIP_STAT_NAME) entry.name = replace_all(found.name, "\\", "/");  // as old packers write
            if (found.valid & ZIP_STAT_SIZE) entry.size = found.size;
            const bool known =
                is_old_method(found.comp_method) || zip_compression_method_supported(found.comp_method, 0);
            entry.closed = !known || found.encryption_method != ZIP_EM_NONE;
        }
        entry.folder = entry.name.ends_with("/");
        list.push_back(std::move(entry));
    }
    return true;
}

std::optional<Bytes> ZipReader::read(size_t entry, uint64_t most, std::string *error) {
    if (!impl->archive || entry >= list.size()) return fail(error, "there is no such entry"), std::nullopt;
    const uint64_t size = list[entry].size;
    if (size > most) return fail(error, text_format("it unpacks to more than %d bytes", most)), std::nullopt;
    zip_stat_t found;
    if (zip_stat_index(impl->archive, entry, 0, &found) != 0)
        return fail(error, zip_strerror(impl->archive)), std::nullopt;
    const bool old = is_old_method(found.comp_method);  // the library doesn't know it, but hands out what is packed
    if (old && found.comp_size > 2 * size + 1000) return fail(error, "it is damaged"), std::nullopt;
    const uint64_t length = old ? found.comp_size : size;
    zip_file_t *const file = zip_fopen_index(impl->archive, entry, old ? ZIP_FL_COMPRESSED : 0);
    if (!file) return fail(error, zip_strerror(impl->archive)), std::nullopt;

    // The size that the archive tells is not believed, but nothing is unpacked beyond it. Reading up to the end makes the
    // library compare the CRC.
    Bytes bytes;
    uint8_t part[65536];
    zip_int64_t got;
    while ((got = zip_fread(file, part, sizeof part)) > 0 && bytes.size() + uint64_t(got) <= length)
        bytes.insert(bytes.end(), part, part + got);
    const std::string why = got < 0 ? zip_file_strerror(file) : "its size is not what the archive tells";
    zip_fclose(file);
    if (got != 0 || bytes.size() != length) return fail(error, why), std::nullopt;
    if (!old) return bytes;
    auto unpacked = unpack_old(found.comp_method, bytes, size, found.crc);
    if (!unpacked) fail(error, "it is damaged");
    return unpacked;
}

// ---- writing a ZIP ----

// The archive is built in memory, so that the file gets the same care as every other one.
struct ZipWriter::Impl {
    std::string path;
    zip_source_t *memory = nullptr;
    zip_t *archive = nullptr;
    std::deque<Bytes> contents;  // the library reads them in close()

    ~Impl() { drop(); }
    void drop() {
        if (archive) zip_discard(archive);
        if (memory) zip_source_free(memory);
        archive = nullptr;
        memory = nullptr;
        contents.clear();
    }
    std::optional<Bytes> whole_archive() {
        zip_stat_t size;
        if (zip_source_open(memory) != 0) return std::nullopt;
        std::optional<Bytes> bytes;
        if (zip_source_stat(memory, &size) == 0 && (size.valid & ZIP_STAT_SIZE)) {
            bytes.emplace(size.size);
            if (zip_source_read(memory, bytes->data(), bytes->size()) != zip_int64_t(bytes->size())) bytes.reset();
        }
        zip_source_close(memory);
        return bytes;
    }
};

ZipWriter::ZipWriter() : impl(std::make_unique<Impl>()) {}
ZipWriter::~ZipWriter() = default;

bool ZipWriter::open(const std::string &path, std::string *error) {
    impl->drop();
    impl->path = path;
    if (!can_write(path, error)) return false;
    impl->memory = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    if (!impl->memory) return fail(error, "not enough memory");
    zip_source_keep(impl->memory);
    impl->archive = zip_open_from_source(impl->memory, ZIP_TRUNCATE, nullptr);
    if (!impl->archive) zip_source_free(impl->memory);
    return impl->archive || fail(error, "not enough memory");
}

bool ZipWriter::add(const std::string &name, Bytes bytes, std::string *error) {
    if (!impl->archive) return fail(error, "the archive is not open");
    if (name.ends_with("/"))
        return zip_dir_add(impl->archive, name.c_str(), ZIP_FL_ENC_UTF_8) >= 0 ||
               fail(error, zip_strerror(impl->archive));
    const Bytes &kept = impl->contents.emplace_back(std::move(bytes));
    zip_source_t *const source = zip_source_buffer(impl->archive, kept.data(), kept.size(), 0);
    const int64_t entry = source ? zip_file_add(impl->archive, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (entry < 0) {
        if (source) zip_source_free(source);
        return fail(error, zip_strerror(impl->archive));
    }
    // Preparing to pack takes longer than packing a small file, and a PNG is packed already.
    if (kept.empty() || lower_case(name).ends_with(".png"))
        zip_set_file_compression(impl->archive, zip_uint64_t(entry), ZIP_CM_STORE, 0);
    return true;
}

bool ZipWriter::close(std::string *error) {
    if (!impl->archive) return fail(error, "the archive is not open");
    if (zip_close(impl->archive) != 0) {
        const std::string why = zip_strerror(impl->archive);
        impl->drop();
        return fail(error, why);
    }
    impl->archive = nullptr;
    impl->contents.clear();  // all is packed: a large archive would be in memory three times
    const auto bytes = impl->whole_archive();
    impl->drop();
    return bytes ? write_file(impl->path, *bytes, error) : fail(error, "the archive could not be put together");
}
