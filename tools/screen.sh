# Sourced by ./play and ./test: a virtual screen where it is needed, and what it takes to have one.

has_screen() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# Runs a command on a virtual screen of its own.
on_screen() {
    if [ "$(uname)" != Linux ]; then "$@"; return; fi
    local missing=() libraries
    command -v xvfb-run >/dev/null || missing+=(xvfb xauth)
    libraries=$(PATH=$PATH:/usr/sbin:/sbin ldconfig -p)           # which not everybody has on their path
    for library in libGL.so.1:libgl1 libX11.so.6:libx11-6 libXrandr.so.2:libxrandr2 libXinerama.so.1:libxinerama1 \
        libXcursor.so.1:libxcursor1 libXi.so.6:libxi6 libXtst.so.6:libxtst6; do
        [[ $libraries == *"${library%%:*}"* ]] || missing+=("${library##*:}")
    done
    # The renderer without a graphics card; newer ones come as a single library.
    ls /usr/lib*/{,*/}dri/swrast_dri.so /usr/lib*/{,*/}libgallium-*.so 2>/dev/null | grep -q . || missing+=(libgl1-mesa-dri)
    if [ ${#missing[@]} -gt 0 ]; then
        if [ "$(id -u)" != 0 ] || ! command -v apt-get >/dev/null; then
            echo "The game needs a virtual screen here. Please install, by their names in Debian: ${missing[*]}" >&2
            return 1
        fi
        apt-get update -qq
        DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null
    fi
    # Without -noreset the screen begins anew when a window closes, and the next window may find none.
    # With -r no key repeats by itself, however long a busy machine takes to let go of it.
    xvfb-run -a -s "-screen 0 1080x1920x24 -noreset -r" "$@"
}
