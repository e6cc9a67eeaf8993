# Shared by ./play and ./check: finds what a machine lacks, installs it where that is possible, and says so where it is not.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

as_root() { if [[ $(id -u) -eq 0 ]]; then "$@"; else sudo "$@"; fi; }

install_packages() {
    [[ $# -gt 0 ]] || return 0
    if command -v apt-get >/dev/null; then
        echo "Installing: $*"
        # One source that is out of reach must not keep the others from being used.
        as_root apt-get update -qq
        as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null && return
    fi
    echo "This computer lacks what Debian calls: $*. Please install that with your package manager."
    return 1
}

need_dotnet() {
    if command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^1[0-9]\.'; then return; fi
    install_packages dotnet-sdk-10.0 || {
        echo "Drayline needs the .NET SDK 10 or newer: https://dotnet.microsoft.com/download"
        exit 1
    }
}

# OpenGL, and what a window needs of X.
need_libraries() {
    [[ $(uname) == Linux ]] || return 0
    local known missing=() pair
    known=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null) || return 0
    [[ $known == *libGL.so.1* ]] || missing+=(libgl1 libglx-mesa0 libgl1-mesa-dri)
    for pair in libX11.so.6:libx11-6 libXcursor.so.1:libxcursor1 libXi.so.6:libxi6 libXinerama.so.1:libxinerama1 libXrandr.so.2:libxrandr2; do
        [[ $known == *"${pair%:*}"* ]] || missing+=("${pair#*:}")
    done
    install_packages "${missing[@]}" || exit 1
}

# A virtual screen, a window manager for it, and a hand that presses keys there.
need_screen_tools() {
    [[ $(uname) == Linux ]] || return 0
    local missing=()
    command -v Xvfb >/dev/null || missing+=(xvfb libgl1-mesa-dri)
    command -v openbox >/dev/null || missing+=(openbox)
    command -v xdotool >/dev/null || missing+=(xdotool)
    command -v wmctrl >/dev/null || missing+=(wmctrl)
    install_packages "${missing[@]}" || exit 1
}

# Starts a virtual screen of a size such as 1280x720 and points DISPLAY at it. It closes when the script ends.
open_screen() {
    local told number
    exec {told}<> <(:)
    Xvfb -displayfd "$told" -screen 0 "$1x24" +extension GLX -nolisten tcp -noreset >/dev/null 2>&1 &
    screen=$!
    trap 'kill "$screen" 2>/dev/null' EXIT
    read -r -t 30 -u "$told" number || { echo "The virtual screen did not start."; exit 1; }
    exec {told}>&-
    export DISPLAY=":$number"
    unset WAYLAND_DISPLAY

    # It ends with its screen. A window that opens before it is there never gets the focus.
    openbox >/dev/null 2>&1 &
    for _ in {1..100}; do xdotool get_num_desktops >/dev/null 2>&1 && break; sleep 0.05; done
}
